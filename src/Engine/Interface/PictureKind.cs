/*
 * Tells Picture.Draw how to cover the rectangle.
 */
namespace Zumel.Engine;

public enum PictureKind { Whole, Sliced, FilledRight, FilledRound }
