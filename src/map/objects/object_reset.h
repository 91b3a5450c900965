#pragma once

/// The way back into the pool.
class ObjectReset {};
