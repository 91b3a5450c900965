#pragma once

/// A component that receives the result of `ScriptableTile::GetTileIndex` when its cell is drawn.
class ITileIndexSetter {
public:
    virtual void SetTileIndex(int tileIndex) = 0;

protected:
    ~ITileIndexSetter() = default;
};
