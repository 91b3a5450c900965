#pragma once

/// Can be lifted and dropped.
class Draggable {};
