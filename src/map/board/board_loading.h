#pragma once

/// Builds a map over several frames.
class BoardLoading {};
