#pragma once

/// The islanders and their orders.
class MSNpcModel {
public:
    static void Initialize();

    static void ClearNpcOrder();
};
