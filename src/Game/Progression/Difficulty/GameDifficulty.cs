namespace Zumel.Progression;

public enum GameDifficulty { Ghost, Easy, Normal, Hard }
