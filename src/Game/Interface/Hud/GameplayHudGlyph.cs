namespace Zumel.Interface;

public enum GameplayHudGlyph
{
    Hand, Action, Jump, Trash, Pause, Throw, Journal, Close, Bath, Soup, Skewer, Shovel, Heart, CarKey, ExitCar,
    Check, Search, Process, Axe, Usb, Talk,
}
