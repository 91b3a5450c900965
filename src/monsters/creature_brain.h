#pragma once

/// Decides what a creature does next.
class CreatureBrain {};
