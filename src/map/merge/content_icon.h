#pragma once

class MapObject;
class Sprite;

/// Returns the sprite that shows the content of a ball or bubble. Creates it if the template has none.
Sprite& ContentIconOf(MapObject& holder);
/// Centres the icon in its holder, and shrinks it to at most this number of window pixels in width and height. Returns
/// false if the id has no picture.
bool ShowContentIcon(MapObject& holder, Sprite& icon, int id, int pixels);
