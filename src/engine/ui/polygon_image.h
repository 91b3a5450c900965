#pragma once

#include <vector>

#include "engine/ui/image.h"

/// The shape of a polygon. `Weights` are the distances of its corners from the centre, from 0 to 1, counter-clockwise
/// from the top.
struct PolygonImageEdge {
    std::vector<float> Weights;

    BOOST_DESCRIBE_CLASS(PolygonImageEdge, (), (Weights), (), ())
};

/// An image cut to a polygon, such as the diagram of a creature's abilities.
class PolygonImage : public Image {
public:
    const std::vector<float>& Weights() const { return edge.Weights; }
    void SetWeights(std::vector<float> weights);

    void Build(Geometry& out, const Affine& place) override;

private:
    PolygonImageEdge edge;

    BOOST_DESCRIBE_CLASS(PolygonImage, (Image), (edge), (), ())
};
