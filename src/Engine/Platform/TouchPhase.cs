/*
 * Tells how a touch stands; Window reports every phase except Still.
 */
namespace Zumel.Engine;

public enum TouchPhase { Began, Moved, Still, Ended, Cancelled }
