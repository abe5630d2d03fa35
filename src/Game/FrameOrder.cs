namespace Zumel;

/// <summary>When a component takes its turn in a frame, for <c>[Order]</c>: lower is earlier, everybody else has 0.</summary>
public static class FrameOrder
{
    // The scene comes alive, each before those who ask it.
    public const int Intro = -2000;            // holds back all that must not begin yet
    public const int WalkingMap = -1000;       // whoever walks looks for his place on it
    public const int Balance = -400;           // copies the numbers, so that a difficulty never changes the originals
    public const int Difficulty = -350;        // changes the copies before anybody reads them
    public const int Run = -200;               // clock, lives and captures are up to date for all who ask in this frame

    // Before the usual.
    public const int Feet = -100;              // mend the walk before any other pose is laid over it
    public const int DogsHeight = -30;         // puts the dog on the snow before its body is posed
    public const int DogsBody = -25;           // leans and wags before its paws are measured
    public const int DogsMind = -20;           // decides before the father looks at the dog
    public const int DogsPaws = -10;           // lean to the slope as the posed body stands
    public const int TakesKeys = -10;          // work that takes Escape or the mouse before the pause menu and the boy see them
    public const int Wardrobe = -1;            // Escape closes it before the menu sees the key

    // After the usual: the boy, then what he holds.
    public const int Pockets = 10;             // the thing in his hand gets a press first
    public const int BoysWork = 20;            // his head has moved, and would take eye and tool along
    public const int TipsOfTools = 21;         // the work has tipped the bucket or begun with the tool
    public const int RolledBall = 29;          // moves the grips before the mittens close on them

    // Endings.
    public const int MoodEndings = 50;         // everything that moves his mood has happened
    public const int CarTheft = 60;            // an attempt takes no further step once an ending of the mood is decided

    // The boy's hands.
    public const int Mittens = 62;             // his eye and all that they hold have their places, also in the moving car
    public const int BucketSteam = 65;         // rises from where the bucket is now

    // The children on the hill and round the tree.
    public const int Children = 70;            // are posed only in view, and a film may just have cut to them

    // A body that has been posed, and what hangs on it.
    public const int Limbs = 90;               // its elbows and knees have been told where to be
    public const int Worn = 100;               // cuffs, newspaper, icy seat: his arms and hips have their pose
    public const int FilmCamera = 100;         // looks at faces that have their pose, and gives them their look
    public const int ShovelBlade = 100;        // cuts where the stroke has brought it
    public const int SnowOnShovel = 101;       // the blade has dug it up
    public const int DogsCollar = 110;         // slides round a neck that has its pose
    public const int DogsChain = 111;          // hangs on the ring of the collar
    public const int Belt = 150;               // hangs from his fist and slides off his clothes
    public const int Stains = 200;             // lie on the clothes that he wears in this frame

    // The screen.
    public const int Lives = 200;              // a capture in this frame has taken its life
    public const int RunSheets = 300;          // hide what the HUD has just shown
    public const int TopColumn = 350;          // every board there is shown or hidden, and has its size
    public const int WorldBoards = 360;        // hang below that
    public const int ToolsButton = 360;        // likewise
    public const int AchievementCard = 400;    // the HUD has taken its places

    // Who has the last word about the boy and his eye.
    public const int SandboxWindow = 900;      // holds the eye that everybody else has moved
    public const int Knockdown = 1000;         // he lies on the floor, whatever else looks through his eye
    public const int CaptureNotice = 31900;    // holds him still after all others, and hides the HUD
    public const int HiddenRooms = 32000;      // the eye is where it will be drawn from
}
