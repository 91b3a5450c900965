#pragma once

/// Base for content that decides the size of its object's rectangle: a label with an automatic size, or a layout that
/// fits its children. It has to call Rectangle::ContentChanged whenever its preferred size may have changed.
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
