#pragma once

/// Sealed areas of the island.
class BoardIslandUnlock {};
