#pragma once

/// What the island's guide window explains; its parameter.
enum class MSGuideEnum : int { NpcGuide, WorkerGuide, WorkerIntroduceGuide, EntranceGuide, NpcDialogue };
