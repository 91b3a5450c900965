#pragma once

/// The activity in which board objects are exchanged for rewards.
class ExchangeActivityUIModel {
public:
    static void InitData();
};
