#pragma once

/// A part of a cell's object that picks its look from the index that its tile has there.
class ITileIndexSetter {
public:
    virtual void SetTileIndex(int tileIndex) = 0;

protected:
    ~ITileIndexSetter() = default;
};
