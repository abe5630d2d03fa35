namespace Zumel.Escape.BackGate;

public enum GatePartKind { Bell, Board, Wire, Bolt, Door, Hinge }
