#pragma once

/// What decides the size of the rectangle that it stands on: a label with an automatic box, a layout that fits its
/// children. After a change that may alter its wishes it calls Rectangle::ContentChanged.
class SizedContent {
public:
    /// On one line, without a limit.
    virtual float PreferredWidth() const = 0;
    virtual float PreferredHeight(float width) const = 0;
    /// Whether the rectangle takes the preferred size by itself.
    virtual bool FitsWidth() const { return false; }
    virtual bool FitsHeight() const { return false; }

protected:
    ~SizedContent() = default;
};
