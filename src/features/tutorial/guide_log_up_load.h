#pragma once

/// Records how new players come through the guide.
class GuideLogUpLoad {
public:
    /// Writes the record to its file.
    static void SaveFile();
};
