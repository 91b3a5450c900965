"""Scripts import this module first. With --help, it prints the script's docstring and exits."""
import sys

import __main__

if "--help" in sys.argv:
    print(__main__.__doc__.strip())
    sys.exit()
