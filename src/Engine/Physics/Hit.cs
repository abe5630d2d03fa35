/*
 * Carries one answer of a ray or sweep; Triangle is -1 unless a mesh face was met.
 */
namespace Zumel.Engine;

public readonly record struct Hit(Shape Shape, Vector3 Point, Vector3 Normal, float Distance, int Triangle);
