"""Scripts import this module first. With --help, it prints the script's docstring and exits."""
import os
import sys

import __main__

if not sys.flags.utf8_mode:  # in other locales, a script would damage the Chinese texts that it reads and writes
    os.execv(sys.executable, [sys.executable, "-X", "utf8", *sys.orig_argv[1:]])

if "--help" in sys.argv:
    print(__main__.__doc__.strip())
    sys.exit()
