#pragma once

/// Sealed areas and how they open.
class BoardUnlock {};
