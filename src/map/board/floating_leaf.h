#pragma once

/// Drifts over the board with the wind.
class FloatingLeaf {};
