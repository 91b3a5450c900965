#pragma once

/// Puts objects on cells, moves and removes them.
class BoardCells {};
