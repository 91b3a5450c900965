#pragma once

/// Yields objects when it is tapped.
class TapProducer {};
