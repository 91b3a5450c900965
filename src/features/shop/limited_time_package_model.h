#pragma once

/// The package that is on offer for a short time.
class LimitedTimePackageModel {
public:
    static void LoadGameDataFromServer();
};
