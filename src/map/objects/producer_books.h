#pragma once

/// What all kinds of producers share.
class ProducerBooks {};
