#pragma once

/// Answers taps.
class Tappable {};
