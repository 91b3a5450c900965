#pragma once

/// Merges without the player.
class BoardAutoMerge {};
