#pragma once

class MapObject;
class Sprite;

/// The small picture of what a ball or a bubble holds: "Icon" below its first child, made when its template has none.
Sprite& ContentIconOf(MapObject& holder);
/// In the middle of its holder, and no larger than so many pixels of a window. False when the id has no picture.
bool ShowContentIcon(MapObject& holder, Sprite& icon, int id, int pixels);
