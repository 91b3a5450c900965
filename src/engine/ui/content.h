#pragma once

/// Base for components that know how much space they need: labels for their text, layouts for their children. Derived
/// classes must call `Rectangle::ContentChanged` whenever their preferred size may have changed.
class SizedContent {
public:
    /// The width that the content needs if no line is wrapped.
    virtual float PreferredWidth() const = 0;
    virtual float PreferredHeight(float width) const = 0;
    /// FitsWidth is true if the object's rectangle takes the preferred width, FitsHeight if it takes the preferred
    /// height. A layout around the object can override this.
    virtual bool FitsWidth() const { return false; }
    virtual bool FitsHeight() const { return false; }

protected:
    ~SizedContent() = default;
};
