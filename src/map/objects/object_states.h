#pragma once

/// What an object is doing.
class ObjectStates {};
