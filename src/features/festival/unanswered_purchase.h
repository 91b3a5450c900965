#pragma once

/// A purchase for the board of a festival whose answer was lost. Only the device has that board and only the server
/// knows whether the price was taken, so the next load tells by what is left of the currency.
class UnansweredPurchase {
public:
    /// With a currency (`PlayerDataType`) from which nothing has been taken here yet, and the object that was to come
    /// to the map of this index.
    static void Keep(int currency, int price, int item, int map);
    /// Once the purse has come from the server. What was paid for lies in a ball on the map where it was bought.
    static void Settle();
};
