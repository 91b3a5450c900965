#pragma once

/// Knows every live object by its id.
class BoardRegistry {};
