#pragma once

/// Asks the server which small activities are open.
class GetOpenedActivityModel {
public:
    /// Once, when the application starts.
    static void Initialize();
};
