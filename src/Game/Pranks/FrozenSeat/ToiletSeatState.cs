namespace Zumel.Pranks;

public enum ToiletSeatState { Normal, Frozen, Attached, Dropped }
