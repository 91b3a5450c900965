#pragma once

/// Base for components that know how much space they need: labels for their text, layouts for their children. Derived
/// classes must call `Rectangle::ContentChanged` whenever their preferred size may have changed.
class SizedContent {
public:
    /// The width that the content needs if no line is wrapped.
    virtual float PreferredWidth() const = 0;
    virtual float PreferredHeight(float width) const = 0;
    /// True if the object's rectangle always has the preferred width or height.
    virtual bool FitsWidth() const { return false; }
    virtual bool FitsHeight() const { return false; }

protected:
    ~SizedContent() = default;
};
