#pragma once

/// The monthly festival with a map of its own.
class MajorFestivalsModel {
public:
    static bool IsActivityOpen();
};
