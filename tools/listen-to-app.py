#!/usr/bin/python3
"""Starts the app for a new owner, as a screen reader's user would: listen-to-app.py APP

It fails unless the app takes the reader to the first page's heading, that page has a button with a name, and the reader
wasn't kept busy with what has no meaning to it.
"""
import subprocess
import sys

import pyatspi
from gi.repository import GLib

PATIENCE_SECONDS = 100
heard = []
renamed = []


def elements(above):
    for element in above:
        yield element
        yield from elements(element)


def hear(event):
    print("Focus:", event.source.name, event.source.getRoleName(), flush=True)
    if event.detail1 and event.source.name == "Country/region":
        heard.extend(element.name for element in elements(event.source.parent) if element.getRole() == pyatspi.ROLE_PUSH_BUTTON)
        pyatspi.Registry.stop()


pyatspi.Registry.registerEventListener(renamed.append, "object:property-change:accessible-name")
pyatspi.Registry.registerEventListener(hear, "object:state-changed:focused")
app = subprocess.Popen(sys.argv[1:])
GLib.timeout_add_seconds(PATIENCE_SECONDS, pyatspi.Registry.stop)
pyatspi.Registry.start()
app.terminate()
app.wait()
print("Buttons:", heard, "Renamed:", len(renamed))
sys.exit("Next" not in heard or len(renamed) > 10)
