#pragma once

/// Flies to dead land and cures it.
class PurifyingPower {};
