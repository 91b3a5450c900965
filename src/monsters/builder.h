#pragma once

/// Foundations and those who build on them.
class Builder {};
