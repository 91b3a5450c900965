#pragma once

/// The creatures that live on the board.
class BoardCreatures {};
