/*
 * Row by row, three each: Label takes value % 3 as column and value / 3 as row, so the order
 * matters.
 */
namespace Zumel.Engine;

public enum Align { UpperLeft, Upper, UpperRight, Left, Center, Right, LowerLeft, Lower, LowerRight }
