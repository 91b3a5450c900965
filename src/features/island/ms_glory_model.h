#pragma once

/// The island's glory pass.
class MSGloryModel {
public:
    static constinit int SeallockId;  ///< the lowest sealed area that only the layout knows; 0: none
};
