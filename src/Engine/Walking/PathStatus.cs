/*
 * Grades a path; None is the value of an unset field.
 */
namespace Zumel.Engine;

public enum PathStatus { None, Partial, Complete }
