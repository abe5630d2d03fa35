/*
 * Carries one finger's phase, position and movement as an immutable value.
 */
namespace Zumel.Engine;

public readonly record struct Touch(int Id, TouchPhase Phase, Vector2 Position, Vector2 Move);
