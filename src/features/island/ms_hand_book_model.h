#pragma once

/// The island's handbook.
class MSHandBookModel {
public:
    /// Once, when the application starts.
    static void Initialize();
};
