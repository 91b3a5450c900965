#pragma once

/// Finds room for new objects.
class BoardPlacement {};
