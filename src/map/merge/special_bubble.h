#pragma once

/// A bubble or chest that gems open.
class SpecialBubble {};
