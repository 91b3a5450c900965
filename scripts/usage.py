"""Scripts import this before they do anything: with --help they then only print what stands at their head."""
import sys

import __main__

if "--help" in sys.argv:
    print(__main__.__doc__.strip())
    sys.exit()
