#pragma once

/// The tile layers and the pools behind them.
class BoardLayers {};
