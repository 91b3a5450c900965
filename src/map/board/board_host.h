#pragma once

/// Shows the map of the scene whose window is open.
class BoardHost {};
