#pragma once

/// Cells and world positions.
class BoardGeometry {};
