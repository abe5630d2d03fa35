namespace Zumel.Interface;

/// <summary>What the father can wear; the preferences store the numbers.</summary>
public enum ZumelSkin { Original, Banana, Clown, Dumpling, Tsar, Rooster, Knight, Fairy, Cosmonaut, Hotdog, Snowman, Santa }
