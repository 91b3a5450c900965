#pragma once

/// Tires, and rests in a house.
class Sleeper {};
