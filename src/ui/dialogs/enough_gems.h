#pragma once

/// Returns true if the player has this many gems. Otherwise opens `CurrencyNotEnoughUI`.
bool HasGemsOrSaysSo(int price);
