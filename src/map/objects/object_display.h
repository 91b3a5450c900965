#pragma once

/// How an object looks.
class ObjectDisplay {};
