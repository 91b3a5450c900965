#pragma once

/// Yields objects when a creature harvests it.
class HarvestProducer {};
