namespace Zumel.Interface;

/// <summary>The icons of the menus; scenes store their numbers.</summary>
public enum WinterIcon
{
    Play, Settings, Exit, Back, Mouse, Graphics, Monitor, Pause, Ushanka, Landscape, Frost, Cube, Globe, ChevronDown,
    Trophy, VK, YouTube, Telegram, Endings, Timer, Tools, Hanger, Padlock, Crown, Door, Check, CoinUshanka = 27,
}
