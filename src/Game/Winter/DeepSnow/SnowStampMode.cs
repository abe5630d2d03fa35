namespace DynamicSnowSystem;

public enum SnowStampMode { Add, Compress, Remove }
