#pragma once

class MapObject;
class Sprite;

/// Returns the sprite that shows the content of a ball or bubble. Creates the sprite if `holder` has none.
Sprite& ContentIconOf(MapObject& holder);
/// Shows the picture of the object `id` in `icon`, centred in the holder. Shrinks the picture if it is wider or higher
/// than `pixels`, counted in a window that is 750 pixels high. Returns false if the id has no picture.
bool ShowContentIcon(MapObject& holder, Sprite& icon, int id, int pixels);
