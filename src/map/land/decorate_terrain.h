#pragma once

#include <vector>

#include "engine/scene/component.h"

/// Decoration of the land that shows one of several looks, or none.
class DecorateTerrain : public Component {
public:
    void RandomInstance();
    void HideAll();

    std::vector<Ref<SceneObject>> variants;

    BOOST_DESCRIBE_CLASS(DecorateTerrain, (Component), (variants), (), ())
};

/// Decoration for the new year. Currently always hidden, because it is out of season.
class NewYearDecorate : public Component {
public:
    void FirstStep() override;

    BOOST_DESCRIBE_CLASS(NewYearDecorate, (Component), (), (), ())
};
