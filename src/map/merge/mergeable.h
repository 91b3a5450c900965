#pragma once

/// Merges with its equals.
class Mergeable {};
