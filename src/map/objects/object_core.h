#pragma once

/// What an object is: its row, its saved record and how it is set up.
class ObjectCore {};
