namespace Zumel.Sandbox;

public enum SandboxKind { Item, Dad, Snowman }
