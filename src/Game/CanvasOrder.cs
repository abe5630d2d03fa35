namespace Zumel;

/// <summary>Which canvas lies above which: the higher one. The main menu has 0.</summary>
public static class CanvasOrder
{
    public const int Daze = 5;                    // darkens the picture, and no text

    // The HUD: whatever is smaller or comes more seldom lies above.
    public const int TouchControls = 10;          // the field that turns the view covers the screen: every other button must lie above it
    public const int Hud = 20;                    // the pockets and his mood are always there
    public const int Snowman = 25;                // its buttons may reach over the pockets
    public const int Lives = 30;                  // the hearts stay whole beside the mood in a narrow window
    public const int Journal = 35;                // is read over all of these
    public const int ToolCall = 44;               // his wish must be seen, whatever lies there
    public const int Call = 45;                   // warnings hang below it, and may reach over the tools
    public const int Note = 60;                   // is held up before his eyes
    public const int LadderPrompt = 80;           // its button is pressed in a hurry
    public const int SmallScene = 100;            // texts of the scenes that have no HUD
    public const int AchievementCard = 180;       // is seen for seconds only
    public const int LinksPage = 200;             // covers the texts of its scene
    public const int Chopping = 900;              // at the block only its own buttons count

    // Above the game's own pages, whose lists open at 30000.
    public const int CarFade = 32000;             // hides the jump from one camera to the next
    public const int Flight = 32000;              // its stick and buttons lie over the pockets
    public const int SandboxButton = 32010;       // leads out of the flight too
    public const int Wallet = 32619;              // coins are counted on while a fade covers the game
    public const int Clock = 32620;               // runs beside the wallet
    public const int AdvertCountdown = 32621;     // must not be missed
    public const int Talk = 32690;                // the snowman's answers are chosen over everything that goes on
    public const int SandboxWindow = 32690;       // the game stands still below it; a talk never begins meanwhile
    public const int Pause = 32700;               // covers the game, whatever it shows

    // What no pause may cover.
    public const int SantaFade = 32720;           // he falls, and wakes up elsewhere
    public const int CaptureNotice = 32725;       // is read when a fade has hardly gone
    public const int EndSheet = 32730;            // the run is over, and so are its notices
    public const int BeltBlackout = 32750;        // nothing shows through the black
    public const int Subtitles = 32759;           // belong to the intro
    public const int SkipIntro = 32760;           // its button lies over the subtitles
    public const int LastChance = 32761;          // is offered while all else is black
    public const int Loading = short.MaxValue;    // the scene below it is being taken apart
    public const int Advert = short.MaxValue;     // belongs to somebody else, who wants all of the screen
}
