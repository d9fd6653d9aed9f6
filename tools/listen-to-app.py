#!/usr/bin/python3
"""Uses the app as a new owner with a screen reader would: listen-to-app.py APP

It ends once each page of the first run has taken the reader to its words, and its buttons were found by their names, or
by Tab where they are grey. The first time the reader is there before the app, the second time it starts later. It fails
if the reader was kept busy with what has no meaning to it.
"""
import subprocess
import sys

import pyatspi
from gi.repository import Gio, GLib

# What the reader must be taken to, and which buttons the owner then presses. With TAB he presses that until he comes to
# the next.
TAB = 23
ROAD = [
    ("Country/region", TAB),
    ("Next, unavailable", ["United States"]),
    ("United States, chosen", ["Next"]),
    ("Before you start", ["Agree and continue"]),
    ("Welcome to My mivo!", ["Next"]),
    ("See how your mivo is feeling", ["Next"]),
    ("Teach it new tricks", ["Next"]),
    ("Add your mivo", ["Let's go"]),
    ("Welcome your mivo", []),
]


def elements(above):
    for element in above:
        yield element
        yield from elements(element)


def press(page, buttons, is_there=False):
    """Goes to each in turn, as soon as the page has it, and presses it."""
    if not buttons:
        return False
    found = [element for element in elements(page) if element.name == buttons[0]]
    if found and is_there:
        print("Button:", buttons[0], flush=True)
        found[0].queryAction().doAction(0)
        buttons = buttons[1:]
    elif found:
        found[0].queryComponent().grabFocus()
    GLib.timeout_add(100, press, page, buttons, bool(found) and not is_there)
    return False


def set_reader(is_on):
    bus = Gio.bus_get_sync(Gio.BusType.SESSION)
    status = GLib.Variant("(ssv)", ("org.a11y.Status", "IsEnabled", GLib.Variant("b", is_on)))
    bus.call_sync("org.a11y.Bus", "/org/a11y/bus", "org.freedesktop.DBus.Properties", "Set", status, None, 0, -1)


def walk(road, is_reader_first):
    """Returns how many changes of names were told on the way."""
    heard, renamed = [], []

    def tab(place):
        if len(heard) == place:
            pyatspi.Registry.generateKeyboardEvent(TAB, None, pyatspi.KEY_PRESSRELEASE)
        return len(heard) == place

    def hear(event):
        state = event.source.getState()
        words = event.source.name
        if state.contains(pyatspi.STATE_CHECKED):
            words += ", chosen"
        if not state.contains(pyatspi.STATE_SENSITIVE):
            words += ", unavailable"
        # A reader takes no notice of a move to where it is.
        if not event.detail1 or event.source in heard or not words.startswith(road[len(heard)][0]):
            return
        print("Heard:", words, flush=True)
        buttons = road[len(heard)][1]
        heard.append(event.source)
        if len(heard) == len(road):
            pyatspi.Registry.stop()
        elif buttons == TAB:
            pyatspi.Registry.generateMouseEvent(9, 9, "abs")  # Without a window manager, keys go where the mouse is.
            GLib.timeout_add(500, tab, len(heard))
        else:
            press(event.source.getApplication(), buttons)

    set_reader(is_reader_first)
    pyatspi.Registry.registerEventListener(renamed.append, "object:property-change:accessible-name")
    pyatspi.Registry.registerEventListener(hear, "object:state-changed:focused")
    app = subprocess.Popen(sys.argv[1:], stdout=subprocess.PIPE, stderr=subprocess.STDOUT, text=True)
    for line in app.stdout:
        if "The stand-in cloud" in line:  # The greeting has gone.
            break
    set_reader(True)
    pyatspi.Registry.start()
    pyatspi.Registry.deregisterEventListener(hear, "object:state-changed:focused")
    app.terminate()
    app.communicate()
    return len(renamed)


if __name__ == "__main__":
    walk(ROAD[:4], is_reader_first=True)
    renamed = walk(ROAD[3:], is_reader_first=False)
    print("Renamed:", renamed)
    sys.exit(renamed > 30)
