#pragma once

/// Portal, purifier, stock and special items.
class ObjectSpecials {};
