#pragma once

/// Cures dead land.
class BoardPurification {};
