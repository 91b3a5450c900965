#pragma once

#include <boost/describe/enum.hpp>
#include <memory>

#include "engine/ui/touchable.h"

class Picture;

/// How an image fills its rectangle.
enum class ImageShape : int {
    Plain,
    Sliced,  ///< the picture's border keeps its width, only the middle stretches
    Filled,  ///< only a part of the picture is visible, from one edge up to `fillAmount`
};
BOOST_DESCRIBE_ENUM(ImageShape, Plain, Sliced, Filled)

enum class Edge : int { Left, Right, Bottom, Top };
BOOST_DESCRIBE_ENUM(Edge, Left, Right, Bottom, Top)

/// Shows a picture in a window, or a plain coloured rectangle if no picture is set.
class Image : public Touchable {
public:
    static constexpr const char* kMainField = "picture";

    const std::shared_ptr<Picture>& GetPicture() const { return picture; }
    void SetPicture(std::shared_ptr<Picture> picture);
    ImageShape Shape() const { return shape; }
    void SetShape(ImageShape shape);
    /// The visible fraction of a `Filled` image, from 0 to 1.
    float FillAmount() const { return fillAmount; }
    void SetFillAmount(float amount);
    void SetFillStart(Edge edge);
    void SetKeepAspect(bool keep);
    /// Gives the rectangle the picture's own size.
    void SetNativeSize();

    void Build(Geometry& out, const Affine& place) override;
    std::optional<Rect> Quad() const override;

private:
    Rect ShownArea() const;
    template <class T>
    void Set(T& field, T value);

    std::shared_ptr<Picture> picture;
    ImageShape shape = ImageShape::Plain;
    float fillAmount = 1;
    Edge fillStart = Edge::Left;
    bool keepAspect = false;

    BOOST_DESCRIBE_CLASS(Image, (Touchable), (picture, shape, fillAmount, fillStart, keepAspect), (), ())
};
