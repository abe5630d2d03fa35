namespace Zumel;

public enum AxisOptions { Both, Horizontal, Vertical }
