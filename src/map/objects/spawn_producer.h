#pragma once

/// Yields objects by itself.
class SpawnProducer {};
